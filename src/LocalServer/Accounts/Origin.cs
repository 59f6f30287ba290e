namespace Orvex.LocalServer.Accounts;

/// <summary>Where a password is typed. Whoever guesses it in one place keeps nobody waiting in the others.</summary>
internal enum Origin
{
    Anywhere,

    /// <summary>Whoever it belongs to has signed in there before.</summary>
    KnownBrowser,

    /// <summary>The device's own password: nobody has chosen it, and nobody can guess it.</summary>
    Device,
}
