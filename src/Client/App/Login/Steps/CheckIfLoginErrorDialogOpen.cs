/*
 * Holds while the object of the login's error popup is switched on.
 */
namespace Vantro.Orvex.Login.ActionNodes;

public class CheckIfLoginErrorDialogOpen : ConditionTask
{
    protected override bool OnCheck() => LoginSequence.Instance.ErrorPopup.SceneObject.ActiveSelf;
}
