"""Where the sources and the build's cache lie."""
import os
from pathlib import Path

CONTENT = Path(__file__).resolve().parent.parent
TABLES = CONTENT / "tables"
DATA = CONTENT / "data"
CACHE = Path(os.environ.get("OLVARA_CONTENT_CACHE", CONTENT.parent / "build-content"))
