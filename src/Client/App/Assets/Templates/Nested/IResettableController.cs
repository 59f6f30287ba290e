namespace Vantro.Client.Utils;

/// <summary>Has to prepare for changes of its fields, and to settle after them.</summary>
public interface IResettableController
{
    void WillResetController();
    void DidResetController();
}
