/*
 * The two states between which DetailSwitchStateComponent moves its animator.
 */
namespace Vantro.Client.UI;

public enum StatVisibilityState
{
    Simple, Detailed
}
