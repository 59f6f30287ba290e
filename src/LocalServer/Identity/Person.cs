namespace Orvex.LocalServer.Identity;

/// <summary>Somebody whom the publisher knows. The address is also the name under which accounts keep this sign-in.</summary>
internal sealed record Person(string Email, string Name);
