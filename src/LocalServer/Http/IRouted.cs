namespace Orvex.LocalServer.Http;

/// <summary>What a path can lead to: a <see cref="Handler"/> or a <see cref="SocketHandler"/>.</summary>
internal interface IRouted;
