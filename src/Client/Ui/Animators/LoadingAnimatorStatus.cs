/*
 * Numbers are written to the animator as they stand: Loading is 0, Done 1, Error 2.
 */
namespace Vantro.Client.UI;

public enum LoadingAnimatorStatus
{
    Unknown = -1, Loading, Done, Error
}
