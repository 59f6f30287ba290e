namespace Orvex.LocalServer.Http;

/// <summary>A <see cref="Handler"/> that only shows what never changes while the server runs. It waits for nobody, and answers several requests at once.</summary>
internal interface IWithoutStore;
