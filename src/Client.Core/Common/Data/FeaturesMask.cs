using System.Linq;

namespace Vantro.Client.Core;

/// <summary>A set of client features, a bit each.</summary>
public struct FeaturesMask : IDataEnumMask<Features>
{
    int _maskValue;

    public FeaturesMask(int maskValue) => _maskValue = maskValue;

    public int Value
    {
        readonly get => _maskValue;
        set => _maskValue = value;
    }

    public readonly bool Contains(FeaturesMask other) => (_maskValue & other._maskValue) != 0;

    public override readonly string ToString()
    {
        var mask = this;
        var keys = Enumerable.Range(0, Features.Length).Select(Features.IndexToKey).Where(key => mask.Contains((Features)key));
        return $"[FeaturesMask: value={_maskValue} - {string.Join("|", keys)}]";
    }

    public static FeaturesMask operator +(FeaturesMask mask, Features feature) => mask._maskValue | feature.Bit;
    public static FeaturesMask operator -(FeaturesMask mask, Features feature) => mask._maskValue & ~feature.Bit;
    public static FeaturesMask operator &(FeaturesMask a, FeaturesMask b) => a._maskValue & b._maskValue;
    public static FeaturesMask operator |(FeaturesMask a, FeaturesMask b) => a._maskValue | b._maskValue;

    public static implicit operator int(FeaturesMask mask) => mask._maskValue;
    public static implicit operator FeaturesMask(int maskValue) => new(maskValue);
}
