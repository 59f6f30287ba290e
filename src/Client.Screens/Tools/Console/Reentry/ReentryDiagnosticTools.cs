/*
 * Offers two tools for finding what survives a reload. One arms a reload: a toggle attaches a
 * handler to the section manager, which waits for the chosen phase, disarms itself and reloads the
 * game. The other takes stock: CreateCSVLine has LogAllObjects write the object names of all
 * loaded scenes to a text file, then adds a row with the counts and that file's name to a table.
 * To compare sessions, take stock before and after a reload.
 */
using System.IO;
using System.Linq;
using System.Text;

namespace Vantro.Client.Tools;

/// <summary>
/// Finds what outlives a reload of the game: begins one in any phase of the next change of section, and writes down which objects there are. Two of
/// these lists, from before and after, can be compared.
/// </summary>
public sealed class ReentryDiagnosticTools
{
    /// <summary>
    /// Filled by LogAllObjects, whose arguments must stay in this order.
    /// </summary>
    public const string ObjectLogNameTemplate = "ObjLog-SessionCount_{0}_UserID_{1}_SessionID_{2}_Time_{3}_Section_{4}.txt";

    const string Folder = "Reentry";

    static readonly string[] Headers = ["Time", "UserID", "SessionID", "SectionID", "Session Count", "Scenes Open", "Root Objects", "Total Objects", "Object Log Filename"];

    readonly DiskAccessor _reentryReportingAccessor = new(Folder);
    SerialisedCSV? _csv;

    public SectionEnterPhases EnterPhase { get; private set; }
    public SectionLeavePhases ExitPhase { get; private set; }
    public bool ReloadsOnNextSectionEnter { get; private set; }
    public bool ReloadsOnNextSectionExit { get; private set; }

    public static bool HubServicesReady => Hub.Initialized;
    /// <summary>
    /// Gives 0 until the hub is ready, so a panel can ask at any time.
    /// </summary>
    public static int SessionCount => HubServicesReady ? App.SessionCount : 0;
    static SectionManager Sections => Hub.SectionManager;
    static OrvexApp App => Hub.App;

    public static string CurrentTime
    {
        get
        {
            var now = Clock.Source.GetUtcNow();
            // The time is UTC and its parts are not padded: 07:08:09 ends in 7_8_9. There are no
            // colons, which some file systems refuse in names.
            return $"{now.Year}_{now.Month}_{now.Day}_{now.Hour}_{now.Minute}_{now.Second}";
        }
    }

    /// <summary>The id in a form that suits the name of a file.</summary>
    public static string UserID
    {
        get
        {
            // Stays null while the hub is not ready, and also when there is no profile service or
            // no local profile.
            var id = HubServicesReady ? Hub.App.Services.GetService<UserProfileService>()?.GetLocalUserProfile()?.UserId : null;
            // Each character that the platform forbids in file names becomes an underscore, so
            // "a/b" gives "a_b".
            return id == null ? "NotInitialised" : string.Concat(id.Select(static letter => Path.GetInvalidFileNameChars().Contains(letter) ? '_' : letter));
        }
    }

    public static void ReloadNow() => App.Reload();

    public void ToggleReloadOnEnter()
    {
        ReloadsOnNextSectionEnter = !ReloadsOnNextSectionEnter;
        // The handler is removed whichever way the toggle goes. Removing one that is not attached
        // does nothing, so there is at most one, and a single reload.
        Sections.OnEnterSection -= ReloadOnEnter;
        if (ReloadsOnNextSectionEnter)
            Sections.OnEnterSection += ReloadOnEnter;
    }

    public void ToggleReloadOnExit()
    {
        ReloadsOnNextSectionExit = !ReloadsOnNextSectionExit;
        Sections.OnLeaveSection -= ReloadOnExit;
        if (ReloadsOnNextSectionExit)
            Sections.OnLeaveSection += ReloadOnExit;
    }

    /// <summary>
    /// Steps through the phases in a circle, from _04_SectionActivated back to
    /// _01_PrepareSectionActivation. Adding 1 relies on the phases having consecutive values.
    /// </summary>
    public void StepEnterPhase() => EnterPhase = EnterPhase == SectionEnterPhases._04_SectionActivated ? SectionEnterPhases._01_PrepareSectionActivation : EnterPhase + 1;

    public void StepExitPhase() => ExitPhase = ExitPhase == SectionLeavePhases._04_SectionWasDeactivated ? SectionLeavePhases._01_CheckingIfOkToLeave : ExitPhase + 1;

    /// <summary>Adds a row to the table of this run, and writes the names of all objects into a file of their own.</summary>
    public string CreateCSVLine()
    {
        // Comes first because the row names this file in its last column. If writing it throws, no
        // row is added.
        var log = LogAllObjects();
        // Created with the first row and then kept, so later rows from this instance join the same
        // table, which bears the time of the first.
        _csv ??= new SerialisedCSV(string.Format("{0}_{1}.csv", CurrentTime, UserID), _reentryReportingAccessor, true, Headers);
        // Whose session it is stays out of files.
        _csv.AddLine(CurrentTime, UserID, "", $"{Sections.CurrentSection}", $"{SessionCount}", $"{Scenes.Loaded.Count}",
            $"{OrvexDebugUtils.GetCurrentRootObjectCount()}", $"{OrvexDebugUtils.GetAllObjectCount()}", log);
        return log;
    }

    public string LogAllObjects()
    {
        var text = new StringBuilder();
        foreach (var scene in Scenes.Loaded)
        {
            text.Append(text.Length == 0 ? "" : "\n").Append($"======== {scene.Name}({scene.Roots.Count}) ========");
            var depth = 0;
            foreach (var root in scene.Roots)
                OrvexDebugUtils.LogObjectPaths(root.Transform, text, ref depth);
        }

        var name = string.Format(ObjectLogNameTemplate, SessionCount, UserID, "", CurrentTime, Sections.CurrentSection);
        _reentryReportingAccessor.WriteToDisk(text.ToString(), name);
        return name;
    }

    CheckFeedback ReloadOnEnter(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == EnterPhase)
        {
            // Disarmed before the reload, or the handler could fire again in the same phase of a
            // later section change.
            ToggleReloadOnEnter();
            ReloadNow();
        }

        // The answer is Ok in every phase, so this handler raises no objection to the change of
        // section.
        return CheckFeedback.Ok;
    }

    CheckFeedback ReloadOnExit(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == ExitPhase)
        {
            ToggleReloadOnExit();
            ReloadNow();
        }

        return CheckFeedback.Ok;
    }
}
