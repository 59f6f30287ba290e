// Over what lies behind it.
#pragma queue 3000
#pragma blend Alpha
#pragma depth test
#pragma use cut-out
