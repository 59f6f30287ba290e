namespace Vantro.Orvex.Loyalty;

public class HUDLoyaltyLoadAndShow : HUDLoadAndShow<HudLoyaltyContext>
{
    protected override void InitializeContext() => Context = new HudLoyaltyContext();
}
