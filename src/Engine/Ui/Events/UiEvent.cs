namespace Vantro.Engine.Ui;

/// <summary>Something that an element is told.</summary>
public class UiEvent
{
    /// <summary>Somebody answered, so that nothing else should.</summary>
    public bool Used { get; private set; }

    public void Use() => Used = true;

    public virtual void Reset() => Used = false;
}
