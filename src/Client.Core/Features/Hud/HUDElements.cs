namespace Vantro.Orvex.HUD;

/// <summary>One screen of the HUD. Content files write its key.</summary>
public partial struct HUDElements
{
    /// <summary>Null for "no element".</summary>
    internal readonly int Bit => Value < 0 ? 0 : 1 << Value;

    public static HUDElementsMask operator +(HUDElements a, HUDElements b) => a.Bit | b.Bit;
    public static implicit operator HUDElementsMask(HUDElements element) => element.Bit;
}
