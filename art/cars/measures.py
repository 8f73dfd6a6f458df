"""What tells one car from another: measures in metres, openings in the skin, and styles of its parts."""
from dataclasses import dataclass, field


@dataclass
class Opening:
    """A shape cut into the skin: seen from the "front", "rear", "side" or "top", as corners in the two axes of that view
    (front and rear: x, y; side: z, y; top: x, z), on the left half; the right one is its mirror image."""
    kind: str                      # grille, lamp, tail, vent, hole
    view: str
    corners: tuple
    radius: float = .02            # grows the shape with round corners; one corner alone makes a circle
    depth: float = .06
    bars: float = 0                # distance of a grille's bars
    light: str = "ring"            # a lamp's light: ring, strip, dots, blade


@dataclass
class Measures:
    length: float = 4.30
    width: float = 1.86
    height: float = 1.21
    frontAxle: float = .80          # distances from the nose: axle, foot and top of the windscreen, end of the roof …
    wheelbase: float = 2.52
    cowl: float = 1.42
    header: float = 2.06
    roofEnd: float = 2.80
    deck: float = 3.58
    noseHeight: float = .60
    hoodHeight: float = .80
    cowlHeight: float = .90
    roofEndHeight: float = 1.15
    deckHeight: float = .93
    tailHeight: float = .90
    ducktail: float = .02
    backBulge: float = .02
    belt: float = .875
    frontCrest: float = .80
    rearCrest: float = .90
    shoulder: float = .10
    valley: float = .01
    roofHalf: float = .50
    beltHalf: float = .72
    noseTaper: float = .13
    tailTaper: float = .10
    noseBow: float = .26
    tailBow: float = .16
    screenBow: float = 1.0
    noseProfile: tuple = (0, .05, .07, .06, .03)   # how far the front face juts out, from the bonnet's edge down
    tailProfile: tuple = (0, .0, .03, .02, -.06)
    noseClearance: float = .13
    tailClearance: float = .24
    sill: float = .13
    scallop: float = .035
    noseSharpness: float = 1
    tailSharpness: float = 2
    edgeSharpness: float = 0
    frontArch: float = .385
    rearArch: float = .39
    frontFlare: float = .03
    rearFlare: float = .035
    flareReach: float = .16
    ridge: float = .012
    ridgeAt: float = .36
    bulge: float = .0

    openings: list = field(default_factory=list)
    sideWindowEnd: float = 9.3      # on the cage's stations
    rearWindow: bool = True

    tyreRadius: float = .335
    tyreWidth: float = .285
    rimShare: float = .70
    spokes: int = 10
    rimStyle: str = "plain"         # plain, twin, fork, turbine
    rimColor: tuple = (.32, .33, .35)
    nutColor: tuple = (.6, .04, .03)
    tyreMark: tuple = (.75, .6, .05)
    caliperColor: tuple = (.6, .05, .03)

    splitter: float = .07           # how far it juts out
    planes: int = 1                 # blades at the front corners
    wingHeight: float = 1.16        # the blade's height; 0 for none
    wingAt: float = .10             # the blade's hind edge before the tail
    wingSpan: float = 1.60
    wingChord: float = .27
    wingMount: str = "posts"        # posts, swan
    fin: float = 0
    exhaust: str = "centre"         # centre, twin, side
    scoop: bool = False

    @property
    def nose(self): return self.frontAxle + self.wheelbase / 2

    @property
    def tail(self): return self.nose - self.length
