/*
 * Lends objects by key and takes them back for reuse.
 */
namespace Halvane;

public interface IGenericPool<T>
{
    T Get(string key);
    void Restore(string key, T value);
}
