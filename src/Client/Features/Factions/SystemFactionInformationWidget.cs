using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Factions;

/// <summary>The system of a place, and who holds it.</summary>
[NotBuilt]
public class SystemFactionInformationWidget : Widget<ILocationData>;
