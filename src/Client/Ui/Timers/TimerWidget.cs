using System;

namespace Vantro.Client.UI;

/// <summary>Shows the time of something that runs.</summary>
public class TimerWidget : Widget<ITimerData>
{
    static readonly Action Nothing = static () => { };

    public Action OnComplete = Nothing;
}
