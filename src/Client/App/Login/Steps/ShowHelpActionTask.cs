namespace Vantro.Orvex.Login.ActionNodes;

public class ShowHelpActionTask : ActionTask
{
    public static void ShowHelp() => CustomerSupportPackage.CustomerSupportApi?.ShowHelp();

    protected override void OnExecute()
    {
        ShowHelp();
        EndAction();
    }
}
