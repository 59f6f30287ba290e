// As unlit, with soft edges that show what lies behind.
#pragma queue 3000
#pragma blend Alpha
#pragma depth test
#pragma cull None
#pragma use unlit
