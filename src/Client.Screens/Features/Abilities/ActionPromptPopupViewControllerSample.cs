namespace Vantro.Orvex.HUD;

public sealed class ActionPromptPopupViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var fuel = new ResourceSpec { Id = 6, IdRefs = new IdRefs { ArtId = 6, LocaId = 6 } };
        return new ActionCostContext(1, 1, true, ActivatedAbilityType.Cloaking, new ResourceCostData(new ResourceData(fuel, 25), new ResourceData(fuel, 400)), 600, 3, null);
    }
}
