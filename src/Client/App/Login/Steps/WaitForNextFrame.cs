namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Waits for a frame, to part work that would make one frame long.</summary>
public class WaitForNextFrame : ActionTask
{
    int _frame;

    protected override void OnExecute() => _frame = Clock.Frame;

    protected override void OnUpdate()
    {
        if (Clock.Frame != _frame)
            EndAction();
    }
}
