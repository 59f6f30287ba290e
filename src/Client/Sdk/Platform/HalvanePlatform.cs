/*
 * Answers platform calls without doing anything: reports and user ids are dropped, and each
 * permission counts as granted.
 */
using System;
using Vantro.Client.Core;

namespace Halvane;

[NotBuilt]
public class HalvanePlatform
{
    public static HalvanePlatform Instance { get; } = new();

    /// <summary>
    /// Empty accessors accept handlers without keeping them, so none is ever called.
    /// </summary>
    public event Action<int> OnMemoryWarning { add { } remove { } }

    public void LeaveErrorReportingBreadcrumb(string message)
    {
    }

    public void SetProfileUserId(string userId)
    {
    }

    public bool CheckPermission(DangerousAndroidPermission permission) => true;

    public void SetErrorReportingCustomData(string category, string attributeName, string attributeValue)
    {
    }
}
