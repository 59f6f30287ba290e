/*
 * Sends a description of the device, and custom events, to the platform server through the
 * dispatcher. The device stats are built anew for each report and then merged with those of the
 * caller. They include an id that is kept in the preferences and made on first use.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.OrvexPlatform.Services;

// What the client tells about the device and the game. Nobody waits for an answer.
public partial class AccountService
{
    const string DeviceIdPreference = "device_id";

    public void SendHardwareStats(string qualityLevel, Dictionary<string, string>? additionalStats)
    {
        Dictionary<string, string> stats = DescribeDevice(qualityLevel);
        // The caller's entries are merged last and replace a device entry of the same name, so an
        // additional "locale" wins over the one from DeviceInfo. Null adds nothing.
        foreach ((string key, string value) in additionalStats ?? [])
            stats[key] = value;
        // The stats travel as one JSON text inside the content field of an ordinary form.
        var form = new Dictionary<string, string> { ["session_id"] = GetMasterSessionId(), ["content"] = JsonParse.ToJson(stats, false) };
        Dispatcher.DispatchRequest(CreateFormRequest(GamePlatformEndpoints.REPORT_HARDWARE, [GetInstanceAccount(true)?.MasterAccountId], form),
            _ => { }, null, CallbackErrorHandling.Ignore);
    }

    /// <param name="payload">A JSON value.</param>
    public void PostCustomVantroEvent(string payload)
    {
        var request = CreateRequest<PostRequest>(GamePlatformEndpoints.LOG_EVENTS, null, RequestDispatcher.DataType.JSON, RequestDispatcher.DataType.Unspecified);
        // The payload goes in as it stands, without quoting: {"level":3} becomes the object under
        // params, while plain text has to arrive already quoted as a JSON string.
        request.Body = $"{{ \"product_code\": \"orvex\", \"params\": {payload} }}";
        Dispatcher.DispatchRequest(request, _ => { }, null, CallbackErrorHandling.HandleError);
    }

    /// <summary>Keeps letters and numerals of ASCII, "_" and ".".</summary>
    public static string RemoveSpecialCharacters(string str) =>
        string.Concat(str.Where(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '.'));

    /// <summary>
    /// All values are text, and some are fixed rather than measured. The DPI is written with the
    /// invariant culture because a fraction such as 96.5 would read 96,5 under some languages.
    /// </summary>
    static Dictionary<string, string> DescribeDevice(string qualityLevel) => new(25)
    {
        ["deviceModel"] = DeviceInfo.Model,
        ["deviceName"] = RemoveSpecialCharacters(DeviceInfo.Name),
        ["deviceType"] = "Desktop",
        ["OS"] = DeviceInfo.OperatingSystem,
        ["deviceUniqueId"] = DeviceId(),
        ["procType"] = DeviceInfo.Processor,
        ["procCount"] = DeviceInfo.ProcessorCount.ToString(),
        ["procFrequency"] = "0",
        ["sysMemSize"] = DeviceInfo.SystemMemory.ToString(),
        ["gfxMemSize"] = DeviceInfo.GraphicsMemory.ToString(),
        ["gfxMaxTexSize"] = DeviceInfo.MaxTextureSize.ToString(),
        ["gfxNpotSupp"] = "Full",
        ["gfxShaderLvl"] = "45",
        ["gfxVendorName"] = DeviceInfo.GraphicsVendor,
        ["gfxVendorID"] = "0",
        ["gfxDeviceID"] = "0",
        ["gfxDeviceName"] = DeviceInfo.GraphicsName,
        ["gfxDeviceVersion"] = DeviceInfo.GraphicsVersion,
        ["gfxSuppRTT"] = "true",
        ["gfxSuppImgFX"] = "true",
        ["gfxSuppStencil"] = "true",
        ["suppLocServ"] = "False",
        ["locale"] = DeviceInfo.SystemLanguage,
        ["screenWidth"] = Screen.Width.ToString(),
        ["screenHeight"] = Screen.Height.ToString(),
        ["screenDPI"] = Screen.Dpi.ToString(CultureInfo.InvariantCulture),
        ["screen_width_px"] = Screen.Width.ToString(),
        ["screen_height_px"] = Screen.Height.ToString(),
        ["device_quality"] = qualityLevel,
    };

    /// <summary>Made up once: it tells devices apart and says nothing about them.</summary>
    static string DeviceId()
    {
        if (!Preferences.Has(DeviceIdPreference))
        {
            // Format N gives 32 hexadecimal digits without hyphens. The id is saved right away so
            // that the next start finds it instead of making another.
            Preferences.SetText(DeviceIdPreference, Guid.NewGuid().ToString("N"));
            Preferences.Save();
        }
        return Preferences.GetText(DeviceIdPreference);
    }
}
