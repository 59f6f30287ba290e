namespace Orvex.LocalServer.Accounts;

/// <summary>A way to sign in: where it comes from ("android" for a device, "login" for an e-mail address), its name there and its owner.</summary>
internal sealed record SignIn(string Source, string Name, string Master, string SecretHash, string Created);
