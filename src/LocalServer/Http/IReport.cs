namespace Orvex.LocalServer.Http;

/// <summary>A <see cref="Handler"/> of what devices tell their developers. It gets its turn and its room apart from all that players do: however much they tell, nobody misses anything.</summary>
internal interface IReport;
