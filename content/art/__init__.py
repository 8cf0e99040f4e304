"""The drawings. Every module in this folder is found by itself; see docs/content.md for how one is written."""
