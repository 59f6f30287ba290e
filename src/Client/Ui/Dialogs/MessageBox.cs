using Vantro.Client.Core;

namespace Vantro.Client.UI;

[NotBuilt]
public static class MessageBox
{
    public enum ButtonLayoutMode
    {
        Ok, OkCancel, YesNo, Custom, Off
    }

    public enum TitleDecorMode
    {
        Off, Warning, Error, Ok
    }

    public enum ButtonResult
    {
        None, Confirm, Cancel, Yes, No, Left, Right, NoShow
    }

    public static bool CanShow() => false;

    public static void Show(MessageBoxContext context)
    {
    }

    public static void CloseAllImmediately()
    {
    }
}
