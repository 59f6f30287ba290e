using System;

namespace Vantro.Client.UI;

/// <summary>A view controller whose screen has several pages.</summary>
public interface IScreenConfigStateSetter
{
    event Action<ScreenSection> DidChangeState;
}
