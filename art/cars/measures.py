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
    front_axle: float = .80         # distances from the nose: axle, foot and top of the windscreen, end of the roof …
    wheelbase: float = 2.52
    cowl: float = 1.42
    header: float = 2.06
    roof_end: float = 2.80
    deck: float = 3.58
    nose_height: float = .60
    hood_height: float = .80
    cowl_height: float = .90
    roof_end_height: float = 1.15
    deck_height: float = .93
    tail_height: float = .90
    ducktail: float = .02
    back_bulge: float = .02
    belt: float = .875
    front_crest: float = .80
    rear_crest: float = .90
    shoulder: float = .10
    valley: float = .02
    channel: float = .55            # the ground beside the bonnet: 0 as low as it is, 1 as high as the front wings
    rear_channel: float = 1.0
    crest_at: float = .5            # where a front wing is highest, between its foot and its edge
    crown: float = .035             # how round the roof is
    deck_share: float = .98         # width of the rear deck's middle against the roof
    tail_wings: float = 0           # how much higher than its middle the tail's sides are
    roof_half: float = .50
    belt_half: float = .72
    nose_taper: float = .13
    tail_taper: float = .15
    door_inset: float = .065        # how far the doors lie behind the wheel arches
    nose_bow: float = .26
    tail_bow: float = .20
    screen_bow: float = 1.0
    nose_profile: tuple = (0, .05, .07, .06, .03)  # how far the front face juts out, from the bonnet's edge down
    tail_profile: tuple = (0, .0, .03, .02, -.06)
    nose_clearance: float = .13
    tail_clearance: float = .30
    sill: float = .13
    scallop: float = .035
    nose_sharpness: float = 1
    tail_sharpness: float = 2
    edge_sharpness: float = 0       # how crisp the shoulders, the roof's edges and the corners of the nose are: 0 to 3
    roof_sharpness: float = 0
    corner_sharpness: float = 0
    front_arch: float = .385
    rear_arch: float = .39
    front_flare: float = .03
    rear_flare: float = .035
    flare_reach: float = .16
    ridge: float = .012
    ridge_at: float = .36
    bulge: float = .0

    openings: list = field(default_factory=list)
    side_window_end: float = 9.3    # on the cage's stations
    pillars: tuple = (8.3,)         # between the side windows
    rear_window: bool = True
    rear_cover: float = 0           # rear wheels are covered down to this height

    tyre_radius: float = .335
    tyre_width: float = .285
    rim_share: float = .70
    spokes: int = 10
    rim_style: str = "plain"        # plain, twin, fork, turbine
    rim_color: tuple = (.32, .33, .35)
    nut_color: tuple = (.6, .04, .03)
    tyre_mark: tuple = (.75, .6, .05)
    caliper_color: tuple = (.6, .05, .03)

    splitter: float = .07           # how far it juts out
    diffuser: float = .03           # how far its fences reach behind the tail
    planes: int = 1                 # blades at the front corners
    wing_rise: float = -.05         # the blade's height above the roof
    wing: bool = True
    wing_at: float = .10            # the blade's hind edge before the tail
    wing_span: float = 1.60
    wing_chord: float = .27
    wing_mount: str = "posts"       # posts, swan
    fins: tuple = ()                # where upright fins stand, across the car
    fin_height: float = .16
    exhaust: str = "centre"         # centre, twin, side, none
    scoop: bool = False             # an air scoop on the roof
    rails: bool = False             # bars along the roof

    @property
    def wing_height(self): return self.height + self.wing_rise

    @property
    def tail_crest(self): return self.tail_height + self.tail_wings

    @property
    def nose(self): return self.front_axle + self.wheelbase / 2

    @property
    def tail(self): return self.nose - self.length
