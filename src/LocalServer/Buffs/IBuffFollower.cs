using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Buffs;

/// <summary>Something that stores a value which buffs have made. Found by its type, and told of each change that goes through <see cref="ActiveBuffs.Change"/>.</summary>
internal interface IBuffFollower
{
    /// <summary>The last moment to settle what happened under the old buffs.</summary>
    void BeforeChange(Player player);

    void AfterChange(Player player);
}
