using System;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.HailingFrequencies;

/// <summary>A greeting over the ship that sent it.</summary>
[NotBuilt]
public class HailingFrequencyShipWidget : Widget<Cosmetic>
{
    public event Action OnAnimationEnded { add { } remove { } }
}
