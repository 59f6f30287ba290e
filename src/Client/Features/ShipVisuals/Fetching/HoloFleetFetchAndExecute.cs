namespace Vantro.Client.VFX;

/// <summary>Makes a figure of light of the hull. An animation drives it.</summary>
public class HoloFleetFetchAndExecute : FetchAndExecute
{
    static readonly int _propertyId = NameHash.Of("_MultLine");

    /// <summary>How bright its lines are.</summary>
    [Stored] public float Value = 1;

    protected override void UpdateBlock(DetailRenderer cover) => cover.Values.SetFloat(_propertyId, Value);
}
