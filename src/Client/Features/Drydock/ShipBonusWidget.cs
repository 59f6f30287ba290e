using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Ships;

/// <summary>What a ship is good at.</summary>
[NotBuilt]
public class ShipBonusWidget : Widget<BuffData>;
