/*
 * Lets a component report a click with an object, which SwitchStateComponent relays.
 */
using System;

namespace Vantro.Client.UI;

public interface IClickableItem
{
    event Action<object> OnClick;
}
