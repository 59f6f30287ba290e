using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>The game's question to the player. Several may be open; errors come one at a time through <see cref="ErrorDialogManager"/>.</summary>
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

    /// <summary>The colours of the left and the right button.</summary>
    public enum ButtonColorMode
    {
        Green, Blue, NavyGreen, BlueRed
    }

    /// <summary>NoShow: the player has turned the box off.</summary>
    public enum ButtonResult
    {
        None, Confirm, Cancel, Yes, No, Left, Right, NoShow
    }

    /// <summary>The lock of the buttons of all boxes. Raise the whole category to keep a box open and busy, clear it to close the box.</summary>
    public const GameEvents SemaphoreCategory = GameEvents.UI_MESSAGEBOX_BUTTON_TAP;
    public const int SemaphoreCategoryAsInt = (int)SemaphoreCategory;
    public const long LeftButtonSemaphoreIdentifier = 1;
    public const long RightButtonSemaphoreIdentifier = 2;

    /// <summary>Ships with the game, for all that has to be said before anything is loaded.</summary>
    public const string BasicMessageBoxResource = "BasicMessageBox";

    static readonly List<MessageBoxViewController> _messageBoxViewControllers = new();

    public static SceneObject? PrefabReference { get; private set; }
    public static bool IsMessageBoxVisible => _messageBoxViewControllers.Count > 0;

    static bool CanLoad => AssetBundleManager.Initialized && ScreenManager.Initialized && !ScreenManager.MessageBoxResource.IsEmpty;

    /// <summary>The right button, whatever stands on it. Whoever has turned a question off goes ahead, too.</summary>
    public static bool IsYes(this ButtonResult answer) => answer is ButtonResult.Confirm or ButtonResult.Yes or ButtonResult.Right or ButtonResult.NoShow;

    /// <summary>Not before the bundles are ready, nor while the player signs in.</summary>
    public static bool CanShow() => CanLoad && SectionManager.Current is not (SectionID.AppInit or SectionID.Login);

    public static void Show(MessageBoxContext? data) => Show(data, null);

    public static void Show(MessageBoxContext? data, Action<ButtonResult>? callback)
    {
        if (data == null)
        {
            Debug.LogError("MessageBox:Show() Cannot show as data context supplied is NULL");
            return;
        }

        data.OnSelection = data.OnSelection - callback + callback;
        if (IsMessageBoxEnabled(data))
            LoadAndShowMessageBox(data).RunApart();
        else
            data.OnSelection?.Raise(ButtonResult.NoShow);
    }

    public static void ShowIncompleteFeatureMessageBox(string featureName, Action<ButtonResult>? callback) =>
        Show(IncompleteFeatureMessageBoxContext(featureName, callback));

    public static MessageBoxContext IncompleteFeatureMessageBoxContext(string featureName, Action<ButtonResult>? callback)
    {
        var context = SettingsAsset.Create<MessageBoxContext>();
        context.TitleContext.Identifier = "FEATURE UNFINISHED";
        context.DescriptionContext.Identifier = $"The {featureName} feature is not yet complete, please try again later.";
        context.OnSelection = callback;
        return context;
    }

    /// <summary>Closes them without their animations, for a reload.</summary>
    public static void CloseAllImmediately()
    {
        foreach (var controller in _messageBoxViewControllers.ToArray())
            if (controller != null)
                controller.CloseImmediately();
        _messageBoxViewControllers.Clear();
        Hub.ErrorDialogMan.AllMessageBoxClosed();
    }

    internal static void RegisterInstance(MessageBoxViewController controller)
    {
        _messageBoxViewControllers.Add(controller);
        ScreenManager.SetBlockAutoRotate(true);
    }

    internal static void UnregisterInstance(MessageBoxViewController controller)
    {
        _messageBoxViewControllers.RemoveAll(held => ReferenceEquals(held, controller));
        ScreenManager.SetBlockAutoRotate(false);
    }

    /// <summary>Whether the same question stands in another box, while this one fades out.</summary>
    internal static bool IsAskedAnew(MessageBoxViewController gone, MessageBoxContext question) =>
        _messageBoxViewControllers.Exists(box => box != gone && ReferenceEquals(box.CanvasContext, question));

    internal static void ClearPrefabReference() => PrefabReference = null;

    static bool IsMessageBoxEnabled(MessageBoxContext data) =>
        !data.UsesEnabledPref || !PersistentPrefsManager.Instance.GetBool(data.EnabledPrefKey, false, false);

    /// <summary>A box that can't be loaded is no reason to stay silent: the packaged one says it.</summary>
    static IEnumerator LoadAndShowMessageBox(MessageBoxContext data)
    {
        if (CanLoad)
        {
            var resource = ScreenManager.MessageBoxResource;
            if (!resource.IsLoaded)
                yield return WaitForLoadedResource.LoadAndWait(resource, ScreenManager.Instance.SceneObject, false);

            PrefabReference = resource.LoadedResource as SceneObject;
            if (PrefabReference != null && ScreenManager.Show(resource, data, UIPriority.Error, UIFrame.Overlay) != null)
                yield break;
        }

        ShowBundledMessageBox(data);
    }

    static void ShowBundledMessageBox(MessageBoxContext data)
    {
        var template = PackagedResources.Load<SceneObject>(BasicMessageBoxResource);
        if (template == null)
            Debug.LogError("MessageBox:ShowBundledMessageBox() Failed to load prefab from app resources");
        else
            ScreenManager.Show(template, data, UIPriority.Error, false, 0, UIFrame.Main);
    }
}
