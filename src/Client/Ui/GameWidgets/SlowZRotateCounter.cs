namespace Vantro.Orvex;

/// <summary>Turns the other way round.</summary>
public class SlowZRotateCounter : SlowZRotate
{
    protected override int Direction => 1;
}
