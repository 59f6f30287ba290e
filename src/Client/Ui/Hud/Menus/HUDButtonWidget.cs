#nullable disable
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Orvex.HUD;

/// <summary>A button of the drawer.</summary>
public class HUDButtonWidget : Widget<DrawerBodyUIContext>
{
    [Stored] Button _button;

    public Button Button => _button;
}
