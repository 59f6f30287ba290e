namespace Vantro.Orvex.Combat;

/// <summary>Says how rare the chest is that its object shows. Its animator lights it accordingly.</summary>
public class ChestVisual : Behaviour
{
    static readonly int RarityParameter = NameHash.Of("Rarity");

    [Stored] Animator _animator;

    public RarityState Rarity
    {
        get;
        set
        {
            field = value;
            _animator.SetIntegerSafe(RarityParameter, (int)value.Value);
        }
    } = RarityState.Common;
}
