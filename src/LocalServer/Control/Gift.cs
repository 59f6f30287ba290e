using System;
using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Control;

/// <summary>Something that <see cref="Give"/> hands to players. Found by its type: add one for what a feature stores.</summary>
internal abstract class Gift
{
    /// <summary>The gift's name and the words after it.</summary>
    public abstract string Usage { get; }

    /// <exception cref="FormatException">Nothing in the game is called so.</exception>
    public abstract void Hand(Player player, ReadOnlySpan<string> words);

    /// <summary>Gives one of each kind, or as much as is of use.</summary>
    public abstract void HandAll(Player player);
}
