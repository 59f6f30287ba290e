using System;
using Vantro.Client.Core;

namespace Vantro.Orvex.Notifications;

/// <summary>What the badges on buttons and tabs count.</summary>
[NotBuilt]
public class PipManager
{
    public event Action<PipType, long> PipCountChanged { add { } remove { } }

    public long GetPipCount(PipType type) => 0;

    public void SetPipCount(PipType type, long count, PipNotificationIconType iconType)
    {
    }

    public void AddPipCount(PipType type)
    {
    }

    public void ClearPipCount(PipType type)
    {
    }

    public void DismissPips(PipType pipType, bool force)
    {
    }

    public void HidePips()
    {
    }

    public void ShowPips()
    {
    }
}

public enum PipNotificationIconType
{
    Number, ExclamationMark
}
