/*
 * Gives battle results three flags that read false unless an implementer overrides them.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public interface IBattleResultHeader
{
    /// <summary>
    /// A class that does not declare this member itself offers it only through the interface type.
    /// </summary>
    bool IsPlayerWinner => false;
    bool IsPlayerVersusPlayer => false;
    bool IsEnemyStarbase => false;
}
