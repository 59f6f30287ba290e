using Vantro.Client.Core;
using Vantro.Client.UI;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Name and tier of a territory.</summary>
[NotBuilt]
public class TerritoryInfoWidget : Widget<TerritoryContext>;
