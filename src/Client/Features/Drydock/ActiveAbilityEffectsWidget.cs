using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Ships;

/// <summary>What abilities do to a fleet now.</summary>
[NotBuilt]
public class ActiveAbilityEffectsWidget : Widget<IFleet>;
