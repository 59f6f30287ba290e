using Vantro.Client.Core;
using Vantro.Client.UI;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Whose a territory is.</summary>
[NotBuilt]
public abstract class TerritoryOwnerStatusBaseWidget : Widget<TerritoryContext>;
