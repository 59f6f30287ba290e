namespace Vantro.Client.UI;

/// <summary>An old value and its change on one bar.</summary>
public abstract class DeltaBar : Behaviour
{
    protected static readonly Color Hidden = Color.White.WithAlpha(0);

    [Stored] protected Color _positiveColour = new(0, 1, 0);
    [Stored] protected Color _negativeColour = new(1, 0, 0);

    /// <summary>The colour of a change that goes beyond the end.</summary>
    [Stored] protected Color _overColour = new(1, 0, 0);

    public void RenderValue(DeltaBarDataContext data) => RenderValue(data.OldValue, data.NewValue, data.MaxValue);

    public virtual void RenderValue(float oldValue, float newValue, float maxValue) => RenderValue(oldValue / maxValue, (newValue - oldValue) / maxValue);

    /// <summary>In shares of the whole.</summary>
    public abstract void RenderValue(float pNormalisedValue, float pDelta);

    protected static bool IsShare(float value) => value is >= 0 and <= 1;
}

/// <summary>What a <see cref="DeltaBar"/> draws.</summary>
public class DeltaBarDataContext
{
    public float MaxValue;
    public float OldValue;
    public float NewValue;
}
