/*
 * Pins down how the readers treat input that does not fit: scalars of another type, unknown keys,
 * wrong kinds of value, cut or very deep documents, and dates under foreign cultures. The tests
 * read small literal documents through the Read helper and compare the resulting models. Two
 * outcomes are kept apart: a mismatch that is converted, skipped or logged while reading goes on,
 * and a FormatException that fails the whole document. Logged holds the messages of the first
 * outcome.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Client.Tests.Json;

public class ReaderRulesTests : JsonCase
{
    [Fact]
    public void Converts_scalars_by_the_type_of_the_key()
    {
        AccountModel account = Read<AccountModel>(
            """{"instance_id":4294967297,"status":-2.9,"name":12,"country_code":true,"account_id":null,"created":"2024-05-01T10:00:00.250Z"}""");
        // 4294967297 is 2^32 + 1, and the int keeps the low 32 bits: 1. The fraction of -2.9 is
        // cut towards zero, giving -2.
        Assert.Equal((1, -2, "12", "true", null), (account.InstanceId, account.Status, account.Name, account.CountryCode, account.InstanceAccountId));
        Assert.Equal(new DateTime(2024, 5, 1, 10, 0, 0, 250, DateTimeKind.Utc), account.Created);
    }

    [Theory]
    [InlineData("\"INCONSISTENT\"", GSState.INCONSISTENT)]
    [InlineData("1", GSState.INCONSISTENT)]
    [InlineData("null", GSState.CONSISTENT)]
    public void Reads_enumerations_by_name_or_number(string json, GSState expected) =>
        Assert.Equal(expected, Read<GameAccountState>($$"""{"state":{{json}}}""").State);

    /// <summary>
    /// Names are case-sensitive: INCONSISTENT reads, inconsistent does not. The other two documents
    /// end before the closing brace and before the colon; neither may yield a half-filled object.
    /// </summary>
    [Theory]
    [InlineData("""{"state":"inconsistent"}""")]
    [InlineData("""{"state":1""")]
    [InlineData("""{"state" """)]
    public void Fails_whole_on_a_bad_name_and_on_a_cut_document(string json) =>
        Assert.Throws<FormatException>(() => Read<GameAccountState>(json));

    [Fact]
    public void A_document_cannot_exhaust_the_stack()
    {
        // Each repeat opens three objects, so this is 300,000 levels deep and never closed. The
        // message is checked because a cut document throws FormatException too; a real stack
        // overflow would end the whole test process.
        string nested = string.Concat(System.Linq.Enumerable.Repeat("""{"static_children":{"Planet":{"1":""", 100_000));
        Assert.Contains("Nested too deeply", Assert.Throws<FormatException>(() => Read<NodeSystem>(nested)).Message);
    }

    [Theory]
    [InlineData("2024-05-01 10:00:00")]
    [InlineData("2024-05-01T10:00:00")]
    [InlineData("2024-05-01T12:00:00+02:00")]
    [InlineData("2024-05-01T10:00:00.0000000Z")]
    public void Dates_are_utc_in_every_culture(string text)
    {
        CultureInfo culture = CultureInfo.CurrentCulture;
        try
        {
            // Thai and Saudi cultures use calendars in which 2024 is another year, so parsing by
            // the current culture would give a wrong date.
            foreach (string name in new[] { "th-TH", "ar-SA", "de-DE" })
            {
                CultureInfo.CurrentCulture = new CultureInfo(name);
                DateTime date = Read<GameAccountState>($$"""{"last_check":"{{text}}"}""").LastCheck;
                // Kind is compared by itself because DateTime equality ignores it. A text without
                // a zone counts as UTC, and 12:00+02:00 becomes 10:00.
                Assert.Equal((new DateTime(2024, 5, 1, 10, 0, 0), DateTimeKind.Utc), (date, date.Kind));
            }
        }
        finally { CultureInfo.CurrentCulture = culture; }
    }

    [Fact]
    public void Skips_exactly_one_value()
    {
        // The codes 1, 7 and 3 lie inside skipped values and must not reach Code. The last key,
        // Code with a capital, is unknown because keys are case-sensitive, so 200 stays.
        CombinedAccountModel login = Read<CombinedAccountModel>("""
            {"unknown":[{"code":1},[{}],"x"],"http_code":{"code":7},"code":200,"tos":[{"code":3}],"message":"ok","Code":9}
            """);
        Assert.Equal((0, 200, null, "ok"), (login.HttpCode, login.Code, login.ToSURL, login.Message));
        Assert.NotNull(login.AccountModel);
        // An explicit null clears the account that a missing key leaves in place.
        Assert.Null(Read<CombinedAccountModel>("""{"instance_account":null}""").AccountModel);
        Assert.Empty(Logged);
    }

    [Fact]
    public void Lists_keep_a_null_for_each_element_of_another_kind()
    {
        // Positions are kept: the inner array is skipped as one element, so its 8 never appears.
        List<AccountModel> accounts = Read<List<AccountModel>>("""[{"instance_id":3},null,5,[1,{"instance_id":8}],{"instance_id":4}]""");
        Assert.Equal(new int?[] { 3, null, null, null, 4 }, accounts.ConvertAll(account => account?.InstanceId));
        Assert.Equal(new[] { "a", "5", "true", null }, Read<List<string>>("""["a",5,true,null]"""));
        Assert.Equal(new long?[] { 5, null, 7 }, Read<long?[]>("[5,null,7]"));
    }

    [Fact]
    public void Logs_a_value_that_should_have_been_an_array()
    {
        // A list comes back empty but an array comes back null, and both log the element type and
        // the token found.
        Assert.Empty(Read<List<string>>("\"x\""));
        Assert.Null(Read<string[]>("{\"a\":[1]}"));
        Assert.Equal(new[]
        {
            "Repeated field value was not an array of System.String. Token type: StringValue",
            "Repeated field value was not an array of System.String. Token type: StartObject",
        }, Logged);
    }

    /// <summary>
    /// The first document has a key that is no number, the second has 12 twice; a repeat throws
    /// instead of replacing the earlier entry.
    /// </summary>
    [Theory]
    [InlineData("""{"12":{"a":1},"x":{}}""")]
    [InlineData("""{"12":{"a":1},"12":{}}""")]
    public void Maps_refuse_bad_and_repeated_keys(string json) =>
        Assert.Throws<FormatException>(() => Read<Dictionary<long, Dictionary<string, long>>>(json));

    [Fact]
    public void Both_views_read_the_same()
    {
        // Both msg and error fill Message, and the later one wins.
        const string json = """{"msg":"first","err":{"name":["too short","taken"]},"error":"second","code":14,"extra":[]}""";
        foreach (IParsable view in new IParsable[] { new FullJsonIncrementalParsable(json), new FullJsonNetParsable(json) })
        {
            PlatformError error = view.ToObject<PlatformError>()!;
            Assert.Equal("second", error.Message);
            Assert.Equal("Message: second\nPlatform Specific Error Info:\nname => [too short,taken]", error.BuildErrorMessage());
        }
    }
}
