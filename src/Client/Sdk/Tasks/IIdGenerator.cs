/*
 * Hands out unique ids as text, whatever way they are made.
 */
namespace Halvane;

public interface IIdGenerator
{
    string GetUniqueId();
}
