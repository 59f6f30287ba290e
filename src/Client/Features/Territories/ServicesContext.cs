using Vantro.Client.Core;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>A service of a territory that its alliance can buy.</summary>
[NotBuilt]
public class ServicesContext;
