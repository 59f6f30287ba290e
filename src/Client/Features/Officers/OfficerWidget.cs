using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Officers;

/// <summary>The card of an officer.</summary>
[NotBuilt]
public class OfficerWidget : Widget<Officer>;
