using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Client.Tools;

/// <summary>Opens the game's dialogs with data that a developer can change while he looks at them.</summary>
public sealed class DialogWorkshop : Behaviour
{
    const int SendCategory = 1;
    const float WorkSeconds = 1.6f;

    [Stored] GenericButtonWidget sendFleet;
    [Stored] List<MessageBoxContext> boxes = [];

    /// <summary>The box to open at the start; -1 for none.</summary>
    [Stored] int first = -1;

    protected override void OnCreated()
    {
        if (!Hub.Initialized)
            Hub.Init();
    }

    protected override void OnStarted()
    {
        sendFleet.SemaphoreButtonListener.SetSemaphoreIdentifiers(SendCategory, 1);
        sendFleet.SubscribeToOnClick(Send);
        if (first >= 0)
            ShowBox(first);
    }

    public void ShowBox(int number) => MessageBox.Show(boxes[number]);

    /// <summary>What a request looks like: one click, and the button is busy until the answer comes.</summary>
    void Send()
    {
        SemaphoreManager.Instance.RaiseSemaphore(SendCategory, 1, -1);
        StartRoutine(Answer());

        static IEnumerator<object> Answer()
        {
            yield return WorkSeconds;
            SemaphoreManager.Instance.ClearSemaphore(SendCategory, SemaphoreManager.Reason.Success);
        }
    }
}
