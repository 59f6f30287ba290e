namespace Vantro.Orvex;

/// <summary>The other way round.</summary>
public class SlowZRotateCounter : SlowZRotate
{
    protected override int Direction => 1;
}
