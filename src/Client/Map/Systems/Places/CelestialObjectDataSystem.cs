using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Core.Systems;

/// <summary>What stands in the system on view besides its planets.</summary>
public class CelestialObjectDataSystem : SystemContentsDataSystem
{
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _totalCelestialObjectDataSet = null!;

    protected override IVisibleLocationDataSet Shown => _totalCelestialObjectDataSet;

    protected override IReadOnlyCollection<NodeSystem> ContentsOf(NodeSystem system) => system.CelestialObjects.Values;

    protected override IVisibleLocationData Describe(TreeNode node, Vector3 place, StaticNodeType type) => new CelestialObjectIconData(node.Address, node, place, type);
}
