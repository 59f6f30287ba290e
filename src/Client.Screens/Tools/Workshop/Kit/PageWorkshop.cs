using System;

namespace Vantro.Client.Tools;

/// <summary>A sheet with pages, for the panels that have a place of their own on each.</summary>
public sealed class PageWorkshop : ViewController<object>, IScreenConfigStateSetter
{
    public event Action<ScreenSection>? DidChangeState;

    public void Turn(ScreenSection page) => DidChangeState?.Raise(page);
}
