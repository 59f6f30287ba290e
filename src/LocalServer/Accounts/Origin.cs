namespace Orvex.LocalServer.Accounts;

/// <summary>
/// The kind of place at which a password is typed. Wrong guesses are counted for each kind apart, so that whoever guesses in one keeps nobody waiting in
/// the others.
/// </summary>
internal enum Origin
{
    Anywhere,

    /// <summary>Whoever it belongs to has signed in there before.</summary>
    KnownBrowser,

    /// <summary>The device's own password: nobody has chosen it, and nobody can guess it.</summary>
    Device,
}
