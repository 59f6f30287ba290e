namespace Vantro.Orvex.HUD;

/// <summary>The bar asks for its resources itself, so its context stays empty.</summary>
public class HUDResourcesUIShowAndLoad : HUDLoadAndShow<MultipleResourcesDataContext>
{
    protected override void InitializeContext() => Context = new MultipleResourcesDataContext();
}
