/*
 * Sends the song credit requests and keeps two files per account and environment. The requests go
 * through Api, which ties each one to the account that asked and gives up once that is no longer
 * current. The files are found through PathFor, which goes by the current account. An unreadable
 * video under way leaves a message and a flag on the account, while an unreadable offer just
 * counts as none.
 */
using System.Collections;
using System.Text;
using System.Text.Json;

namespace KEL;

/// <summary>What the backend is asked, and what is kept on the device: a file for this turn's offer, and one for a video under way.</summary>
public sealed partial class SongCreditRewards
{
    private const string Pending = "pending", Turn = "turn", Root = "/rewards/song-credits";
    private const string UnreadableText = "We couldn't check your pending ad. Try checking again.";
    private const float PatienceInSeconds = 10;

    private Task<SongCreditRewardStatus> GetStatus(Account owner) => Api<SongCreditRewardStatus>(owner, "GET", Root);

    private Task<SongCreditRewardStatus> GetSession(Account owner, string session) =>
        Api<SongCreditRewardStatus>(owner, "GET", $"{Root}/sessions/{Uri.EscapeDataString(session)}");

    /// <summary>
    /// The caller's key goes along as the Idempotency-Key header, so a repeated request must carry
    /// the same key to reach the same session.
    /// </summary>
    private Task<SongCreditRewardSession> CreateSession(Account owner, string key) =>
        Api<SongCreditRewardSession>(owner, "POST", Root + "/sessions", new { platform = Machine.Device.Platform == "IPhonePlayer" ? "ios" : "android" }, key);

    /// <summary>Fails on whatever isn't an answer to this account. A token that isn't accepted is tried anew, once.</summary>
    private async Task<T> Api<T>(Account owner, string method, string path, object? body = null, string? key = null) where T : class
    {
        // Two rounds at most: a 401 in the first leads to a second with a forced new token, and a
        // 401 there fails like other refusals.
        for (var isFirst = true; ; isFirst = false)
        {
            Check(owner);
            var token = await Cloud.Accounts.Token(force: !isFirst);
            // Repeated after each wait, because the account may change meanwhile, and one player's
            // token or answer must not serve another.
            Check(owner);
            if (string.IsNullOrEmpty(token))
                throw new CloudException(CloudFault.UserNotFound, "Nobody is signed in.");

            using var content = Json.Body(body);
            using var call = new WebCall(method, CloudAuthManager.Address + path, content) { Timeout = PatienceInSeconds, Redirects = false };
            call.Header("Authorization", "Bearer " + token);
            call.Header("X-Song-Credit-Environment", owner.Environment);
            if (key is not null)
                call.Header("Idempotency-Key", key);
            var sending = call.Send();
            // Runs beside the request and aborts it when the account changes, instead of leaving
            // it to the answer or the ten-second timeout.
            Run(AbortForOthers(owner, call, sending));
            await sending;
            Check(owner);
            if (call.Status == 401 && isFirst)
                continue;
            if (!call.Succeeded)
                throw new HttpRequestException($"{method} {path}: {call.Status} {call.Error}");
            return Json.Read<T>(call.Text, Json.Records) ?? throw new JsonException("The answer is empty.");
        }
    }

    private static void Check(Account owner)
    {
        if (!owner.IsCurrent)
            throw new OperationCanceledException("The account has changed.");
    }

    private static IEnumerator AbortForOthers(Account owner, WebCall call, Task sending)
    {
        while (!sending.IsCompleted && owner.IsCurrent)
            yield return null;
        if (!sending.IsCompleted)
            call.Abort();
    }

    /// <summary>Without an account nothing is kept.</summary>
    private string PathFor(string kind)
    {
        // Base64 makes one file name out of both parts, and its "/" is replaced because it would
        // split the path. For "a" and "b", "a|b" gives "YXxi", so the offer lies in
        // "YXxi-turn.json".
        var scope = Convert.ToBase64String(Encoding.UTF8.GetBytes($"{account.Uid}|{account.Environment}")).Replace('+', '-').Replace('/', '_');
        return Path.Combine(Directory.CreateDirectory(Path.Combine(Folders.Data, "SongCreditRewards")).FullName, $"{scope}-{kind}.json");
    }

    private void LoadRecovery()
    {
        if (account.Uid is null || !File.Exists(PathFor(Pending)))
            return;
        try
        {
            var stored = JsonSerializer.Deserialize<RewardRecovery>(File.ReadAllText(PathFor(Pending)), Json.Plain);
            // The file names its owner as well; a record of another account or environment is
            // passed over without a message.
            if (stored?.uid == account.Uid && stored.environment == account.Environment)
                account.Recovery = stored;
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            (account.Message, account.HasUnreadableRecovery) = (UnreadableText, true);
        }
    }

    private void SaveRecovery(Account owner)
    {
        // PathFor goes by the current account, so saving for a former owner would put its record
        // into the new account's file.
        if (owner != account)
            throw new OperationCanceledException("The account has changed.");
        SafeFile.Write(PathFor(Pending), JsonSerializer.SerializeToUtf8Bytes(owner.Recovery, Json.Plain));
    }

    private TurnRewardChoice? LoadChoice()
    {
        try
        {
            return account.Uid is not null && File.Exists(PathFor(Turn))
                ? JsonSerializer.Deserialize<TurnRewardChoice>(File.ReadAllText(PathFor(Turn)), Json.Plain) : null;
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            return null;  // a new choice takes its place
        }
    }

    private bool TrySaveChoice()
    {
        // Counts as success although nothing is written: without an account the offer lives only
        // in memory.
        if (account.Uid is null)
            return true;
        try
        {
            File.WriteAllText(PathFor(Turn), JsonSerializer.Serialize(account.Choice, Json.Plain));
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Trace("The offer can't be kept: " + failure.Message);
            return false;
        }
    }
}
