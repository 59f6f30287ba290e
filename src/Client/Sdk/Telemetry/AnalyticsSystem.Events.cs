/*
 * Turns what happens in the game into named events with a dictionary of values. Most methods
 * follow one path: they gather the values, some after StartWithHeader or StartWithTime, and give
 * them to PostEvent in the other half of the class, which sends them at once or queues them.
 * Values are read when the method is called, so a queued event still tells of its own moment. An
 * event for AnalyticsTarget.Vantro alone is built like the others but not passed on to the event
 * API.
 */
using System.Collections.Generic;
using System.Globalization;
using Vantro.Orvex.Minigames.Analytics;

namespace Vantro.Client.Core;

// The events of the game. The collector relies on their names, and on the order of what they say.
public partial class AnalyticsSystem
{
    const string TutorialStepFormat = "mission_{0}_objective_{1}_click_{2}";
    const string TutorialDialogFormat = "mission_{0}_objective_{1}_dialogue_{2}_{3}";
    const int LoadingVersion = 3;

    /// <summary>
    /// Shared by all instances and not stored, so the numbering begins at 0 with each run of the
    /// program.
    /// </summary>
    static int TutorialStepCounter;

    /// <summary>
    /// Read anew for each event, as the active variants may differ from one to the next.
    /// </summary>
    static string DeviceQuality => Hub.AssetBundles.AssetBundleManager.ActiveVariants.HighestVariant.Key;

    public void PostUXEvent(AnalyticsTarget target, string actionType, string itemName, string? itemId, string? buttonName, long amount)
    {
        // The header has already filled "time", "time_since_boot", "device_token", "action" and
        // "page_name"; adding one of these again would throw.
        var args = StartWithHeader(actionType);
        args.Add("item_name", itemName);
        args.Add("item_id", itemId);
        args.Add("button_name", buttonName);
        // Zero and less mean that there is no amount, and the key is left out altogether.
        if (amount > 0)
            args.Add("amount_of_chests", amount.ToString(CultureInfo.InvariantCulture));
        PostEvent(target, "ux", args);
    }

    /// <summary>
    /// Differs from the longer form in that "item_id" is missing from the event, where the other
    /// sends it even when null.
    /// </summary>
    public void PostUXEvent(AnalyticsTarget target, string actionType, string itemName, string buttonName)
    {
        var args = StartWithHeader(actionType);
        args.Add("item_name", itemName);
        args.Add("button_name", buttonName);
        PostEvent(target, "ux", args);
    }

    /// <summary>The player has pressed something: which button, on what, and which one of these.</summary>
    public static void PostTap(string itemName, string? itemId, string? buttonName, long amount = 0) =>
        Hub.AnalyticsSystem.PostUXEvent(AnalyticsTarget.Halvane, "tap", itemName, itemId, buttonName, amount);

    /// <summary>
    /// A call with two texts lands here and sends no item id; with three it takes the form above,
    /// where the id stands in the middle.
    /// </summary>
    public static void PostTap(string itemName, string buttonName) => Hub.AnalyticsSystem.PostUXEvent(AnalyticsTarget.Halvane, "tap", itemName, buttonName);

    public void PostStoreEvent(AnalyticsTarget target, string actionType, string? storeType, string? objectName, long objectId)
    {
        // Starts with the time only, so store events carry no "page_name".
        var args = StartWithTime(actionType);
        args.Add("store_type", storeType);
        args.Add("object_name", objectName);
        args.Add("object_id", objectId.ToString(CultureInfo.InvariantCulture));
        PostEvent(target, "store", args);
    }

    public void PostChestPurchaseInfo(AnalyticsTarget target, string actionType, string itemName, string itemId, string transactionResult)
    {
        var args = StartWithHeader(actionType);
        args.Add("item_name", itemName);
        // An empty id is left out here, while PostUXEvent would send it.
        if (!string.IsNullOrEmpty(itemId))
            args.Add("item_id", itemId);
        args.Add("transaction_result", transactionResult);
        PostEvent(target, "ux", args);
    }

    public void PostBundleInformationData(
        AnalyticsTarget target, string actionType, string itemName, string itemId, string buttonName, string bannerCountdown)
    {
        var args = StartWithHeader(actionType);
        args.Add("item_name", itemName);
        args.Add("button_name", buttonName);
        args.Add("item_id", itemId);
        args.Add("banner_countdown", bannerCountdown);
        PostEvent(target, "ux", args);
    }

    /// <param name="ids">Not sent.</param>
    public void PostPurchaseResourceData(
        AnalyticsTarget target, string actionType, string itemName, string itemId, string buttonName, float price, string currency, List<string> ids)
    {
        var args = StartWithHeader(actionType);
        // This event calls the item "name", not "item_name" as the other "ux" events do.
        args.Add("name", itemName);
        args.Add("button_name", buttonName);
        args.Add("item_id", itemId);
        args.Add("payment_currency", currency);
        // Goes as a number, while PostUXEvent and PostStoreEvent turn theirs into text.
        args.Add("payment_amount", price);
        PostEvent(target, "ux", args);
    }

    public void PostHTTPEvent(AnalyticsTarget target, string host, string path, IEnumerable<KeyValuePair<string, object>> metrics)
    {
        var args = new Dictionary<string, object?> { ["host"] = host, ["path"] = path };
        // Add throws on a key that is already there, so the metrics must not bring "host" or
        // "path" of their own.
        foreach (var (key, value) in metrics)
            args.Add(key, value);
        PostEvent(target, "http_metrics", args);
    }

    /// <summary>
    /// The value goes out under a name that says seconds and isn't converted here, so the caller
    /// must pass seconds; AbstractGPUFrameTimerManager measures in milliseconds.
    /// </summary>
    public void PostPerformanceEvent(AnalyticsTarget target, float gpuTime) =>
        PostEvent(target, "gpu_performance", new(1) { ["gpu_time_seconds"] = gpuTime });

    public void PostConnectionMetrics(
        AnalyticsTarget target, int requestCount, int requestDownloadedBytes, int requestRetryCount, int requestTimeoutCount,
        float lowestConnectionSpeed, float averageConnectionSpeed, float highestConnectionSpeed, string gameState,
        IEnumerable<KeyValuePair<string, object>>? extra = null)
    {
        var args = new Dictionary<string, object?>
        {
            ["request_count"] = requestCount,
            ["request_downloaded_bytes"] = requestDownloadedBytes,
            ["request_retry_count"] = requestRetryCount,
            ["request_timeout_count"] = requestTimeoutCount,
            ["lowest_connection_speed"] = lowestConnectionSpeed,
            ["average_connection_speed"] = averageConnectionSpeed,
            ["highest_connection_speed"] = highestConnectionSpeed,
            ["connection_stability_state"] = gameState
        };
        // Null counts as no extras. Their keys must differ from the eight above, or Add throws.
        foreach (var (key, value) in extra ?? [])
            args.Add(key, value);
        PostEvent(target, "connectivity_metrics", args);
    }

    /// <summary>
    /// The reporter's id travels as "report_id", unlike "reporter_name" beside it.
    /// </summary>
    public void TrackReportPlayer(
        AnalyticsTarget target, long timestamp, int instanceId, long messageId, string message, string messageChannel, string reporterId,
        string reporterName, string reporteeId, string reporteeName)
    {
        PostEvent(target, "sys.report_player", new(9)
        {
            ["timestamp"] = timestamp,
            ["instance_id"] = instanceId,
            ["message_id"] = messageId,
            ["message"] = message,
            ["message_channel"] = messageChannel,
            ["report_id"] = reporterId,
            ["reporter_name"] = reporterName,
            ["reportee_id"] = reporteeId,
            ["reportee_name"] = reporteeName
        });
        // Asks the event API to send now, rather than leave the report to its usual time.
        AnalyticsPackage.AnalyticsEventApi?.SendNow();
    }

    /// <summary>
    /// Each call takes the next step number, whatever the target: the first sends 0, the second 1.
    /// "complete" is the opposite of "skipped", so a step is one or the other. "load_type" is 0
    /// once the slide show's key is in the preferences, and 1 before.
    /// </summary>
    public void PostTutorialEvent(AnalyticsTarget target, string stepName, int duration, bool skipped, string flowType, string flowName) =>
        PostEvent(target, "sys.fte_flow", new()
        {
            ["step"] = TutorialStepCounter++,
            ["step_name"] = stepName,
            ["flow_type"] = flowType,
            ["flow_name"] = flowName,
            ["duration"] = duration,
            ["complete"] = !skipped,
            ["skipped"] = skipped,
            ["loading_version_id"] = LoadingVersion,
            ["ftue_completed"] = TutorialManager.IsTutorialCompleted(),
            ["load_type"] = Preferences.Has(SlideShowDirector.SlideShowSeenKey) ? 0 : 1
        });

    /// <summary>
    /// Shares its event name with PostTutorialEvent, but its step is a text from the caller, and
    /// the counter doesn't move.
    /// </summary>
    public void PostVideoEvent(AnalyticsTarget target, string stepId, string stepName, int duration, bool skipped) =>
        PostEvent(target, "sys.fte_flow", new() { ["step"] = stepId, ["step_name"] = stepName, ["duration"] = duration, ["skipped"] = skipped });

    /// <param name="mission">Its id, as that of the objective; null where there is none.</param>
    public void PostTutorialStepEvent(AnalyticsTarget target, long? mission, long? objective, int tutorialActionIndex)
    {
        // Ids that are missing, or an index below 0, would give a step name that means nothing, so
        // the call logs an error and sends no event. Index 0 is valid.
        if (mission == null || objective == null || tutorialActionIndex < 0)
        {
            Debug.LogError($"PostTutorialEvent was called with invalid parameters {mission} - {objective} - {tutorialActionIndex}");
            return;
        }

        // Mission 12, objective 3 and index 0 give "mission_12_objective_3_click_0".
        PostTutorialStep(target, string.Format(CultureInfo.InvariantCulture, TutorialStepFormat, mission, objective, tutorialActionIndex));
    }

    /// <inheritdoc cref="PostTutorialStepEvent"/>
    public void PostTutorialDialogEvent(AnalyticsTarget target, long? mission, long? objective, bool dialogStart, bool dialogShow)
    {
        if (mission == null || objective == null)
        {
            Debug.LogError($"PostTutorialEvent was called with invalid parameters {mission} - {objective}");
            return;
        }

        // The two flags fill the last two places: mission 12 and objective 3 with start and show
        // both true give "mission_12_objective_3_dialogue_start_show", and with both false
        // "mission_12_objective_3_dialogue_end_hide".
        PostTutorialStep(target, string.Format(
            CultureInfo.InvariantCulture, TutorialDialogFormat, mission, objective, dialogStart ? "start" : "end", dialogShow ? "show" : "hide"));
    }

    /// <summary>
    /// Action and outcome come as texts from the object's own methods; the rest is copied from it
    /// as it stands now.
    /// </summary>
    public void PostMinigameEvent(AnalyticsTarget target, MinigameAnalyticsObject played) => PostEvent(target, "minigame", new()
    {
        ["action"] = played.GetActionTypeString(),
        ["minigame_id"] = played.MinigameId,
        ["minigame_stage"] = played.MinigameStageId,
        ["outcome"] = played.GetMinigameOutcomeString(),
        ["retry_count"] = played.RetryCount,
        ["context"] = played.WeaponsContext,
        ["damage_taken"] = played.DamageTaken,
        ["start_time"] = played.StartTime,
        ["end_time"] = played.EndTime,
        ["score"] = played.Score
    });

    /// <summary>
    /// The event says all by its name, so its dictionary is empty; the same goes for the system
    /// view below.
    /// </summary>
    public void PostSectionStarbaseInteriorEvent(AnalyticsTarget target) => PostEvent(target, "trigger_starbase_interior_enter", new());

    public void PostSectionSystemViewEvent(AnalyticsTarget target) => PostEvent(target, "trigger_system_view_enter", new());

    /// <param name="bytesDownloaded">Not sent.</param>
    public void PostTutorialBundleDownloadEvent(
        AnalyticsTarget target, string section, int bundlesToDownload, int totalTutorialBundleCount, long bytesDownloaded) =>
        PostEvent(target, "download_bundle", new()
        {
            ["ftue_bundles_downloaded"] = totalTutorialBundleCount - bundlesToDownload,
            ["ftue_bundles_total"] = totalTutorialBundleCount,
            ["device_quality"] = DeviceQuality,
            ["section"] = section
        });

    /// <summary>
    /// The caller keeps the count of bytes and must pass only those since its last report, as
    /// nothing is subtracted here. The visible loading screen is told as "yes" or "no", not as a
    /// bool.
    /// </summary>
    public void PostBundleDownloadEvent(
        AnalyticsTarget target, string section, int bundlesDownloading, int bundlesLoadingFromDisk, int bundlesToDownloadRequired,
        int bundlesToDownloadNormal, int bundlesToDownloadTrivial, bool loadingScreenVisible, long bytesDownloaded) =>
        PostEvent(target, "download_bundle", new()
        {
            ["bundles_loading_from_disk"] = bundlesLoadingFromDisk,
            ["bundles_downloading"] = bundlesDownloading,
            ["bundle_queue_count_required"] = bundlesToDownloadRequired,
            ["bundle_queue_count_normal"] = bundlesToDownloadNormal,
            ["bundle_queue_count_trivial"] = bundlesToDownloadTrivial,
            ["device_quality"] = DeviceQuality,
            ["section"] = section,
            ["bytes_downloaded_since_last"] = bytesDownloaded,
            ["loading_screen_visible"] = loadingScreenVisible ? "yes" : "no"
        });

    public void PostBundleDialogEvent(AnalyticsTarget target, bool hdSelected) =>
        PostEvent(target, "prompt_hd_download", new() { ["response"] = hdSelected ? "yes" : "no", ["device_quality"] = DeviceQuality });

    /// <summary>
    /// Here "device_quality" is the quality that the caller detected, not the DeviceQuality
    /// property that the download events send under the same key.
    /// </summary>
    public void PostHardwareDetectedEvent(
        AnalyticsTarget target, string matchedGpuId, string matchedGpuChip, string detectedQuality, string deviceChipset, string deviceBoard,
        string deviceDesign) => PostEvent(target, "hardware_detected", new()
        {
            ["gpu_chip"] = matchedGpuChip,
            ["gpu_id"] = matchedGpuId,
            ["device_quality"] = detectedQuality,
            ["device_chipset"] = deviceChipset,
            ["device_board"] = deviceBoard,
            ["device_design"] = deviceDesign
        });

    public void PostCrashStatusEvent(
        AnalyticsTarget target, int memoryThreshold, bool crashIntercepted, int numWarnings, int peakMBUsed, long lowMemoryWarningTime,
        double runningTime, double sessionTime)
    {
        // All three must hold: at least one warning, no intercepted crash, and a peak above the
        // threshold. With a threshold of 1500, two warnings and a peak of 1600 it is a memory
        // crash; with a peak of exactly 1500 it isn't.
        var isMemoryCrash = numWarnings > 0 && !crashIntercepted && peakMBUsed > memoryThreshold;
        var args = new Dictionary<string, object?>(7)
        {
            ["warning_time"] = lowMemoryWarningTime,
            ["memory_crash"] = isMemoryCrash,
            ["running_time"] = runningTime,
            ["session_time"] = sessionTime,
            ["crash_intercepted"] = crashIntercepted
        };
        // Peak and warnings are sent only for a memory crash, so their absence says that it was
        // judged not to be one.
        if (isMemoryCrash)
        {
            args.Add("used_native_peak", peakMBUsed);
            args.Add("num_warnings", numWarnings);
        }

        PostEvent(target, "crash_detected", args);
    }

    /// <summary>
    /// Name and values go on as the caller gives them, with no header added. The dictionary itself
    /// may wait in the queue, so don't change it afterwards.
    /// </summary>
    public void PostLoginEvent(AnalyticsTarget target, string eventName, Dictionary<string, object?> parameters) => PostEvent(target, eventName, parameters);

    /// <summary>
    /// The common end of the click and dialogue steps, which differ only in the step name. Whether
    /// the tutorial is completed is asked at this moment.
    /// </summary>
    void PostTutorialStep(AnalyticsTarget target, string stepName) =>
        PostEvent(target, "ftue_step", new() { ["step_name"] = stepName, ["ftue_completed"] = TutorialManager.IsTutorialCompleted() });
}
