#nullable disable
using System;

namespace Vantro.Orvex.HUD;

public class DrawerBodyUIContext
{
    public Action ButtonClickEvent { get; set; }
}
