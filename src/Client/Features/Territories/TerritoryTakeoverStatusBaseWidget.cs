using Vantro.Client.Core;
using Vantro.Client.UI;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>When a territory is fought for.</summary>
[NotBuilt]
public abstract class TerritoryTakeoverStatusBaseWidget : Widget<TerritoryContext>;
