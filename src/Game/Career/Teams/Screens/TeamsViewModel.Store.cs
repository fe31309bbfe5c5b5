/*
 * Keeps the database and the two team lists in step. Creating and updating share Store, which
 * checks the name, runs the caller's write and the member inserts in one transaction, and then
 * reloads; deleting and switching go through the same Try. A database failure there is logged,
 * shown as a toast and reported as false, so the lists stay as they were and the dialog stays
 * open.
 */
namespace KEL;

/// <summary>Reads and writes the teams.</summary>
public sealed partial class TeamsViewModel
{
    /// <summary>Keeps a new team, and tells whether it could.</summary>
    public bool OnTeamCreated(TeamItemViewModel newTeam, IReadOnlyList<TeamMemberCandidateViewModel> members) => Store(newTeam, members, "created", () =>
    {
        Db.Execute("INSERT INTO Teams (TeamName, TeamType, PrimaryGenre, IsActive, TotalCost, AverageLevel) VALUES (?, ?, ?, ?, ?, ?)",
            newTeam.TeamName, newTeam.TeamType.ToString(), newTeam.PrimaryGenre, newTeam.IsActive, newTeam.TotalCost, newTeam.AverageLevel);
        // Store inserts the members after this and needs the number. It has to be read before
        // another insert changes the last row id.
        newTeam.TeamId = (int)Db.getLastInsertRowId();
        // Switches this team on and the others of its type off in one statement.
        TeamData.Activate(newTeam.TeamType, newTeam.TeamId);
    });

    /// <summary>What the team is for, and whether it is active, stay as they were.</summary>
    public bool OnTeamUpdated(TeamItemViewModel updatedTeam, IReadOnlyList<TeamMemberCandidateViewModel> members) =>
        Store(updatedTeam, members, "updated", () =>
        {
            Db.Execute("UPDATE Teams SET TeamName = ?, PrimaryGenre = ?, TotalCost = ?, AverageLevel = ? WHERE TeamID = ?",
                updatedTeam.TeamName, updatedTeam.PrimaryGenre, updatedTeam.TotalCost, updatedTeam.AverageLevel, updatedTeam.TeamId);
            // Clears the old members so that Store can insert the chosen ones anew, numbered from
            // 0.
            Db.Execute("DELETE FROM TeamMembers WHERE TeamID = ?", updatedTeam.TeamId);
        });

    private void LoadTeams()
    {
        Teams = Load(TeamData.OfPlayer, "teams");
        ShowList();
    }

    private void LoadPlayerTeams()
    {
        PlayerTeams = Load(TeamData.OfOthers, "player teams");
        ShowList();
    }

    private static List<TeamItemViewModel> Load(Func<List<TeamData>> read, string what)
    {
        try
        {
            // One query serves all the teams; the lookup gives an empty sequence for a team
            // without members.
            var members = TeamData.Members();
            // A requester marks another act's team: it is shown as inactive whatever its row says,
            // and an act of 3 people gives a count of 4.
            return read().ConvertAll(team => new TeamItemViewModel
            {
                TeamId = team.TeamID, TeamName = team.TeamName, TeamType = Enum.Parse<ContactType>(team.TeamType), TotalCost = team.TotalCost,
                AverageLevel = team.AverageLevel, PrimaryGenre = team.PrimaryGenre ?? "", IsActive = team is { IsActive: true, RequesterName: null },
                Members = [.. members[team.TeamID]], IsPlayerMember = team.RequesterName is not null,
                // The act's own people aren't in its list of members, nor is the player.
                MemberCount = team.RequesterName is null ? members[team.TeamID].Count() : team.ActMembers + 1,
                RequesterName = team.RequesterName ?? ""
            });
        }
        catch (DatabaseException failure)
        {
            Log.Error($"[TeamsViewModel] Error loading {what}: {failure.Message}");
            return [];
        }
    }

    private bool Store(TeamItemViewModel team, IReadOnlyList<TeamMemberCandidateViewModel> members, string what, Action write)
    {
        // Case and outer spaces don't tell names apart: " Night Owls " clashes with "night owls".
        // The team's own row is left out, so it can keep its name; a new team still has the number
        // 0.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Teams WHERE LOWER(TRIM(TeamName)) = LOWER(TRIM(?)) AND TeamID <> ?", team.TeamName, team.TeamId) > 0)
        {
            main?.ShowErrorToast($"A team with the name '{team.TeamName}' already exists", 3000);
            return false;
        }
        var isStored = Try(what == "created" ? "creating" : "updating", () =>
        {
            // Goes first: for a new team it supplies TeamId, for an existing one it deletes the
            // rows that the loop replaces. The loop's position becomes OrderInTeam, which orders
            // the members and settles ties between genres.
            write();
            for (var i = 0; i < members.Count; i++)
                Db.Execute("INSERT INTO TeamMembers (TeamID, MemberType, MemberEntityID, OrderInTeam) VALUES (?, ?, ?, ?)", team.TeamId, members[i].MemberType, members[i].Id, i);
        });
        if (!isStored)
            return false;
        // Reads the whole list again, since creating a team can switch off another one.
        LoadTeams();
        main?.ShowToast($"Team '{team.TeamName}' {what}!", "\uf058", Tone.Good, 3000);
        return true;
    }

    internal void DeleteTeam(TeamItemViewModel team)
    {
        if (!Try("deleting", () =>
        {
            // Teams comes last, after the rows that refer to it by TeamID.
            foreach (var table in (string[])["TeamMembers", "PlayerTeams", "TeamSongs", "Teams"])
                Db.Execute($"DELETE FROM {table} WHERE TeamID = ?", team.TeamId);
        }))
        {
            return;
        }

        (Teams, PlayerTeams) = ([.. Teams.Where(other => other != team)], [.. PlayerTeams.Where(other => other != team)]);
        ShowList();
        main?.ShowToast($"Team '{team.TeamName}' deleted", "\uf1f8", Tone.Bad, 3000);
    }

    /// <summary>An active team takes the place of the one of its kind that was active.</summary>
    private void ToggleActive(TeamItemViewModel team)
    {
        // An active team passes 0, which matches no team, so its whole type is switched off.
        if (!Try("updating", () => TeamData.Activate(team.TeamType, team.IsActive ? 0 : team.TeamId)))
            return;
        LoadTeams();
        // This item dates from before the reload, so its IsActive still tells the old state: true
        // means that it has just been switched off.
        main?.ShowToast($"'{team.TeamName}' {(team.IsActive ? "deactivated" : "activated. " + TeamItemViewModel.Work(team.TeamType))}",
            "\uf058", team.IsActive ? Tone.Quiet : Tone.Good, 3000);
    }

    /// <summary>
    /// Only a DatabaseException turns into false; other exceptions go on to the caller.
    /// </summary>
    private bool Try(string what, Action change)
    {
        try
        {
            Db.InTransaction(change);
            return true;
        }
        catch (DatabaseException failure)
        {
            Log.Error($"[TeamsViewModel] Error {what} team: {failure.Message}");
            main?.ShowErrorToast($"Error {what} team: {failure.Message}", 3000);
            return false;
        }
    }
}
