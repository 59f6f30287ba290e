/*
 * Asks for Android permissions and brings each answer back to the callbacks of its question.
 * RequestPermission files the callbacks under the full permission name, prefix included, and asks
 * NativeLayer. The answer comes in through one of the OnPermission methods, which must be given
 * that same full name.
 */
using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>Asks the player for permissions. Each question has its own answer.</summary>
public class AndroidManifestPermission : Behaviour
{
    const string Prefix = "android.permission.";

    /// <summary>
    /// A second question about the same permission replaces the callbacks of one still open.
    /// </summary>
    readonly Dictionary<string, (Action<string>? Permitted, Action<string>? Rationale, Action<string>? NotPermitted)> _questions = new();

    public static bool IsPermitted(DangerousAndroidPermission permission) => NativeLayer.HasPermission(Prefix + permission);

    public static void ShowAppInfo() => NativeLayer.ShowAppInfo();

    public void RequestPermission(DangerousAndroidPermission permission, Action<string>? onPermitted, Action<string>? notPermittedShowRationale, Action<string>? notPermitted)
    {
        // First, for a system that answers at once.
        _questions[Prefix + permission] = (onPermitted, notPermittedShowRationale, notPermitted);
        NativeLayer.RequestPermission(Prefix + permission);
    }

    /// <summary>
    /// Take removes the question, so its callbacks run at most once. An answer that nobody waits
    /// for finds three nulls and does nothing.
    /// </summary>
    public void OnPermissionGranted(string permission) => Take(permission).Permitted?.Invoke(permission);
    public void OnPermissionDenied(string permission) => Take(permission).NotPermitted?.Invoke(permission);
    public void OnPermissionDeniedShowRationale(string permission) => Take(permission).Rationale?.Invoke(permission);

    (Action<string>? Permitted, Action<string>? Rationale, Action<string>? NotPermitted) Take(string permission) =>
        _questions.Remove(permission, out var question) ? question : default;
}
