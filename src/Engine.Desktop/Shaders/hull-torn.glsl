// A hull of which a part was torn off, drawn with SHIP_DAMAGE and SHIP_TORN: one looks into it, where it burns.
#pragma cull None
#pragma use noise
#pragma use ship
#pragma use clear-view
#pragma use hull
