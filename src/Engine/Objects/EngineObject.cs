using System.Threading;

namespace Vantro.Engine;

/// <summary>
/// Everything the engine owns: scene objects, components and assets. A destroyed one equals null while references to it
/// live on, so compare with <c>==</c> and never with <c>is null</c>, <c>?.</c> or <c>??</c>.
/// </summary>
public abstract class EngineObject
{
    private static int lastId;

    protected EngineObject() => LivingObjects.Note(this);

    /// <summary>Unique in the process and never used again.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref lastId);

    public virtual string Name { get; set; } = "";

    public bool IsDestroyed { get; private set; }

    /// <summary>How many have been destroyed since the program began.</summary>
    public static long DestroyedCount { get; private set; }

    /// <summary>True while its last hooks run.</summary>
    internal bool IsEnding { get; private set; }

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (IsGone(a) && IsGone(b));

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public static implicit operator bool(EngineObject? o) => !IsGone(o);

    public sealed override bool Equals(object? other) => other is null ? IsDestroyed : other is EngineObject o && this == o;

    public sealed override int GetHashCode() => InstanceId;

    public override string ToString() => IsDestroyed ? "null" : $"{Name} ({GetType().Name})";

    /// <summary>Destroys at the end of this frame, or of the first frame after the delay in game seconds.</summary>
    public static void Destroy(EngineObject? o, double delay = 0)
    {
        if (o != null)
        {
            Graveyard.Add(o, delay);
        }
    }

    public static void DestroyNow(EngineObject? o)
    {
        // A last hook may ask for the end of what is ending already.
        if (o != null && !o!.IsEnding)
        {
            o.IsEnding = true;
            o.Kill();
        }
    }

    /// <summary>A copy with all that belongs to it; references inside the copied tree point into the copy.</summary>
    public static T Instantiate<T>(T original, Transform? parent = null, bool keepWorldPlace = false) where T : EngineObject =>
        Cloner.Instantiate(original, parent, keepWorldPlace);

    /// <summary>Ends the object: runs its last hooks and makes it equal null.</summary>
    private protected virtual void Kill() => MarkDestroyed();

    private protected void MarkDestroyed()
    {
        IsDestroyed = true;
        DestroyedCount++;
    }

    private static bool IsGone(EngineObject? o) => o is null || o.IsDestroyed;
}
