using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>The menus as the player has them.</summary>
public abstract class ThumbMenuSample(string loader) : ScreenSample
{
    public override object Make()
    {
        var context = new ThumbMenuContext();
        context.Property.AddRange(Scenes.FindAll<HudThumbButtonLoadAndShow>(true).First(menu => menu.Name == loader).Context?.Property ?? []);
        return context;
    }
}
