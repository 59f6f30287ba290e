using System.Linq;

namespace Vantro.Orvex.HUD;

public sealed class HUDDrawerViewControllerSample : ScreenSample
{
    public override object Make() => Scenes.FindAll<DrawerHudShowAndLoad>(true).First().Context ?? new HUDDrawerUIContext();
}
