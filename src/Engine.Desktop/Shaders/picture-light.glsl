// As light.
#pragma queue 3100
#pragma blend Additive
#pragma depth test
#pragma use cut-out
