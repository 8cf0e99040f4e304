"""The drawing kit. An art module begins with `from art.kit import *` and returns SVG markup built from these functions."""
from .boosters import *
from .colour import *
from .critters import *
from .face import *
from .guide import *
from .letters import *
from .paint import *
from .pieces import *
from .scenery import *
from .shape import *
from .signs import *
from .skin import *
from .things import *
from .timber import *
from .treasure import *
from .widgets import *
