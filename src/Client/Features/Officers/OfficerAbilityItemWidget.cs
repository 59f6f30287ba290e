using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Officers;

/// <summary>What an officer can do.</summary>
[NotBuilt]
public class OfficerAbilityItemWidget : Widget<Officer>;
