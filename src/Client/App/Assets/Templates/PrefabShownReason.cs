/*
 * Tells whether a shown prefab was made just now or existed already.
 */
namespace Vantro.Client.Utils;

public enum PrefabShownReason
{
    PreviouslyInstantiated, JustInstantiated
}
