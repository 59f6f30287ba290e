using System.Threading;

namespace Halvane;

/// <summary>Something that may be exchanged while others, on any thread, use it.</summary>
public class AtomicReference<T>(T reference) : IAtomicReference<T>
{
    T _reference = reference;

    public T Get()
    {
        Interlocked.MemoryBarrier();
        return _reference;
    }

    public void Set(T reference)
    {
        _reference = reference;
        Interlocked.MemoryBarrier();
    }
}
