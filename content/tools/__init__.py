"""The content tool: turns the sources under content/ into the game's package and the files of the asset server."""
