/*
 * True while the error dialog manager holds a current box.
 */
namespace Vantro.Client.UI;

public class IsErrorDialogActiveCondition : ConditionTask
{
    protected override bool OnCheck() => Hub.ErrorDialogMan.IsDialogDisplayed;
}
