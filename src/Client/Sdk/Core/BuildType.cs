/*
 * Kinds of build, into which CommonConfig parses its stored text by these names.
 */
namespace Halvane;

public enum BuildType
{
    Debug, Production, AdHoc
}
