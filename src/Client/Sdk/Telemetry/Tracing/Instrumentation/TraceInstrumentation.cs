namespace Vantro.Client.Telemetry;

/// <summary>Makes spans of what a part of the program tells.</summary>
public abstract class TraceInstrumentation
{
    public bool IsEnabled { get; private set; }

    public void Enable()
    {
        if (IsEnabled)
            return;
        EnableImpl();
        IsEnabled = true;
    }

    public void Disable()
    {
        if (!IsEnabled)
            return;
        DisableImpl();
        IsEnabled = false;
    }

    protected abstract void EnableImpl();
    protected abstract void DisableImpl();
}
