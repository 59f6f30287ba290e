/*
 * Keeps the IDs of read reports in UserPrefs, one string list per report type under the current
 * player's key, so an account must be set first. Marking a report notes the change there, but
 * listeners hear of it only at UserPrefs.Save.
 */
using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>Remembers for each player which reports were read, the newest of each type.</summary>
public class UserReportStatus
{
    const int MAX_REPORTS_STORED = 20;

    public static bool IsRead(INewLabel label) => IsRead(label.ReportType, label.ReportID);

    public static bool IsRead(string userReportType, string reportId) =>
        UserPrefs.GetStringList(userReportType, true)?.Contains(reportId) == true;

    public static void MarkRead(INewLabel label) => MarkRead(label.ReportType, label.ReportID);

    public static void MarkRead(string userReportType, string reportId)
    {
        if (string.IsNullOrEmpty(userReportType) || string.IsNullOrEmpty(reportId))
        {
            Debug.LogError("UserReportStatus:MarkRead() invalid parameters");
            return;
        }

        if (IsRead(userReportType, reportId))
            return;

        var reports = UserPrefs.GetStringList(userReportType, true) ?? new List<string>();
        // Makes room at the old end: 20 entries lose 1 and 25 lose 6, which leaves 19 before the
        // new one.
        if (reports.Count >= MAX_REPORTS_STORED)
            reports.RemoveRange(0, reports.Count - MAX_REPORTS_STORED + 1);
        reports.Add(reportId);
        UserPrefs.SaveStringList(userReportType, reports, true);
    }
}
