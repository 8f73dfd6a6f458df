"""What tells one car from another: measures in metres, openings in the skin, and styles of its parts."""
from dataclasses import dataclass, field


@dataclass
class Opening:
    """A shape cut into the skin: seen from the "front", "rear", "side" or "top", as corners in the axes of that view
    (front and rear: x, y; side: z, y; top: x, z), on the left half; the right one is its mirror image."""
    kind: str                      # grille, lamp, tail, vent, hole
    view: str
    corners: tuple
    radius: float = .02            # grows the shape with round corners; one corner alone makes a circle
    depth: float = .06
    bars: float = 0                # distance of a grille's bars
    light: str = "ring"            # what of a lamp glows: ring, strip, core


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
    valley: float = .02
    channel: float = .55            # the ground beside the bonnet: 0 as low as it is, 1 as high as the front wings
    rearChannel: float = 1.0
    crestAt: float = .5             # where a front wing is highest, between its foot and its edge
    crown: float = .035             # how round the roof is
    deckShare: float = .98          # width of the rear deck's middle against the roof
    tailWings: float = 0            # how much higher than its middle the tail's sides are
    roofHalf: float = .50
    beltHalf: float = .72
    noseTaper: float = .13
    tailTaper: float = .15
    doorInset: float = .065         # how far the doors lie behind the wheel arches
    noseBow: float = .26
    tailBow: float = .20
    screenBow: float = 1.0
    noseProfile: tuple = (0, .05, .07, .06, .03)   # how far the front face juts out, from the bonnet's edge down
    tailProfile: tuple = (0, .0, .03, .02, -.06)
    noseClearance: float = .13
    tailClearance: float = .30
    sill: float = .13
    scallop: float = .035
    noseSharpness: float = 1
    tailSharpness: float = 2
    edgeSharpness: float = 0        # how crisp the shoulders, the roof's edges and the corners of the nose are: 0 to 3
    roofSharpness: float = 0
    cornerSharpness: float = 0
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
    pillars: tuple = (8.3,)         # between the side windows
    rearWindow: bool = True
    rearCover: float = 0            # rear wheels are covered down to this height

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
    diffuser: float = .03           # how far its fences reach behind the tail
    planes: int = 1                 # blades at the front corners
    wingRise: float = -.05          # the blade's height above the roof
    wing: bool = True
    wingAt: float = .10             # the blade's hind edge before the tail
    wingSpan: float = 1.60
    wingChord: float = .27
    wingMount: str = "posts"        # posts, swan
    fins: tuple = ()                # where upright fins stand, across the car
    finHeight: float = .16
    exhaust: str = "centre"         # centre, twin, side, none
    scoop: bool = False             # an air scoop on the roof
    rails: bool = False             # bars along the roof

    @property
    def wingHeight(self): return self.height + self.wingRise

    @property
    def tailCrest(self): return self.tailHeight + self.tailWings

    @property
    def nose(self): return self.frontAxle + self.wheelbase / 2

    @property
    def tail(self): return self.nose - self.length
