namespace Vantro.Orvex.Universe;

/// <summary>Mines by the names of their resources.</summary>
public class MiningNodesIndex : AssetIndex<MiningNodesDefinition>
{
    public override KeyTypes PrimaryKey => KeyTypes.String;
}
