namespace Vantro.Orvex.Universe;

/// <summary>Something in a system that isn't round: a station, a relay, a field of rocks. Its template is all of it.</summary>
public class Structure : BuildingBlock
{
    public override BuildingBlockTag MainTag => BuildingBlockTag.Planet;

    protected override void Setup()
    {
        base.Setup();
        hasUpdatedOnce = hasLateUpdatedOnce = true;
    }
}
