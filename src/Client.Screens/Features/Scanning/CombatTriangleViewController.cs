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

    /// <summary>One of each kind. Loaded when somebody looks: what a screen contains has to be there from the start of the game.</summary>
    [Stored] ImageResourceLoader[] _ships = [];
    [Stored] AssetBundleResource[] _pictures = [];

    protected override void OnDidBindCanvasContext()
    {
        var (own, opponent) = (CanvasContext.SelectedPlayerFleet?.HullType, CanvasContext.SelectedTargetFleet?.HullType);
        for (var i = 0; i < _kinds.Length; i++)
        {
            var (kind, next) = (_kinds[i], _kinds[(i + 1) % _kinds.Length]);
            _ships[i].Set(_pictures[i], release: true);
            _own[i].SetActive(own == kind);
            _opponents[i].SetActive(opponent == kind);
            _better[i].SetActive(own == kind && opponent == next);
            _worse[i].SetActive(own == next && opponent == kind);
        }
    }

    protected override void AboutToShow() => Hear(ref SectionManager.Leaving, CloseWithSection);
}
