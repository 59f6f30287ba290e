using Vantro.Client.Core;

namespace Vantro.Orvex.Tournaments;

/// <summary>The way back after a clash of servers.</summary>
[NotBuilt]
public class ServerClashReturnHomeContext;
