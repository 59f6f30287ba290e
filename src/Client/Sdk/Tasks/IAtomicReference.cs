/*
 * Holds a reference that can be replaced while others read it.
 */
namespace Halvane;

public interface IAtomicReference<T>
{
    T Get();
    void Set(T reference);
}
