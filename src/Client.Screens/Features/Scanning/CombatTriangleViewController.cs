using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Combat;

/// <summary>Which kind of hull beats which, and where the two sides of a fight stand.</summary>
public class CombatTriangleViewController : ViewController<BattleTargetData>
{
    /// <summary>Each beats the next one, and the last one the first.</summary>
    static readonly HullType[] _kinds = [HullType.Destroyer, HullType.Battleship, HullType.Explorer];

    [Stored] SceneObject[] _own = [];
    [Stored] SceneObject[] _opponents = [];

    /// <summary>Arrows between a kind and the next one: the player flies the first, or the second.</summary>
    [Stored] SceneObject[] _better = [];
    [Stored] SceneObject[] _worse = [];

    protected override void OnDidBindCanvasContext()
    {
        var (own, opponent) = (CanvasContext.SelectedPlayerFleet?.HullType, CanvasContext.SelectedTargetFleet?.HullType);
        for (var i = 0; i < _kinds.Length; i++)
        {
            var (kind, next) = (_kinds[i], _kinds[(i + 1) % _kinds.Length]);
            _own[i].SetActive(own == kind);
            _opponents[i].SetActive(opponent == kind);
            _better[i].SetActive(own == kind && opponent == next);
            _worse[i].SetActive(own == next && opponent == kind);
        }
    }
}
