namespace Vantro.Orvex;

/// <summary>Turns slowly in the plane of the picture, the other way round than <see cref="SlowZRotate"/>.</summary>
public class SlowZRotateCounter : SlowZRotate
{
    protected override int Direction => 1;
}
