/*
 * Lets displays and lerpers read a power and compare it with another, and write it through the
 * mutable variant.
 */
namespace Vantro.OrvexServer.Models;

public interface IHasMilitaryMight
{
    /// <summary>The power as displays show it.</summary>
    ulong MilitaryMightAccessor { get; }

    bool IsSameValue(IHasMilitaryMight? otherMilitaryMight);
}

public interface IHasMutableMilitaryMight : IHasMilitaryMight
{
    new ulong MilitaryMightAccessor { get; set; }
}
