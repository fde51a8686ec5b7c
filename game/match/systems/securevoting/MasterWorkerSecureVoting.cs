namespace Tarnwick.Match.Systems;

/// <summary>Runs hidden votes among some of the players. Phones are told nothing about them.</summary>
public sealed class MasterWorkerSecureVoting : MasterWorkerAsync
{
    /// <summary>Printable characters for keys.</summary>
    static readonly char[] alphabet = [.. Enumerable.Range('!', 92).Select(static sign => (char)sign)];

    readonly List<VotingRoom> rooms = [];

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobOpenNewRoom _) => OpenNewRoom());
        MasterJobManager.SubscriptJob(this, (MasterJobAddVoteOnPlayer job) =>
            new MasterJobAddVoteOnPlayerCallback(rooms[job.RoomNumber].AddVotePlayer(job.RoomKey, job.TargetEntityId, job.VoteValue)));
        MasterJobManager.SubscriptJob(this, (MasterJobGetVotingResult job) =>
        {
            var target = rooms[job.RoomNumber].GetResult(job.AccessKey, Process.Random);
            return new MasterJobGetVotingResultCallback(target != -1, target);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobCloseRoom job) => new MasterJobCloseRoomCallback(CloseRoom(job.RoomNumber, job.VotingBoxKey)));
        MasterJobManager.SubscriptJob(this, static (MasterJobExecuteMafiasVotingResult _) => { });
        return Task.CompletedTask;
    }

    MasterJobOpenNewRoomCallback OpenNewRoom()
    {
        var number = rooms.Count;
        // Not from the match's own random numbers: the keys' length would change the course of the match.
        var (roomKey, boxKey) = ($"{number}{RandomText(15, 30)}", $"{RandomText(32, 63)}{number}");
        rooms.Add(new(roomKey, boxKey));
        return new(number, roomKey, boxKey);
    }

    static string RandomText(int least, int most) => System.Security.Cryptography.RandomNumberGenerator.GetString(
        alphabet, System.Security.Cryptography.RandomNumberGenerator.GetInt32(least, most + 1));

    /// <summary>Closing a room lowers the numbers of all later rooms by one.</summary>
    bool CloseRoom(int number, string boxKey)
    {
        if (number < 0 || number >= rooms.Count) Process.Log.Error("RoomNumber", "Out of range!");
        else if (!rooms[number].IsOwnedWith(boxKey)) Process.Log.Error("Denied Access", "Room Owner Access Denied!");
        else
        {
            rooms.RemoveAt(number);
            return true;
        }
        return false;
    }
}
