"""The game's one typeface. It comes from its npm package and is kept in the cache."""
import subprocess
import tarfile
from functools import lru_cache

from .paths import CACHE

PACKAGE = "@expo-google-fonts/m-plus-rounded-1c@0.4.4"
MEMBER = "package/900Black/MPLUSRounded1c_900Black.ttf"


def source_font():
    """The path of the complete font file, fetched on the first call."""
    target = CACHE / "font" / "black.ttf"
    if not target.exists():
        target.parent.mkdir(parents=True, exist_ok=True)
        packed = subprocess.run(["npm", "pack", "--silent", PACKAGE], cwd=target.parent, check=True,
                                capture_output=True, text=True).stdout.split()[-1]
        archive = target.parent / packed
        with tarfile.open(archive) as package:
            content = package.extractfile(MEMBER).read()
        archive.unlink()
        partial = target.with_suffix(".part")
        partial.write_bytes(content)
        partial.replace(target)
    return target


@lru_cache(maxsize=None)
def typeface():
    """The font opened for reading outlines: (glyph set, character map, units per em)."""
    from fontTools.ttLib import TTFont
    font = TTFont(source_font(), lazy=True)
    return font.getGlyphSet(), font.getBestCmap(), font["head"].unitsPerEm
