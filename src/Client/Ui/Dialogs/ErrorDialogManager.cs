using Vantro.Client.Core;

namespace Vantro.Client.UI;

[NotBuilt]
public class ErrorDialogManager
{
    public void AddError(MessageBoxContext context)
    {
    }

    public void EnableDialogOverride(MessageBoxContext context)
    {
    }

    public void ShowOverride()
    {
    }
}
