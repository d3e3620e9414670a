#pragma once
#include "logic/data/career/job_tree.h"
#include "logic/text/player_texts.h"

#include <map>

class itemData;

// Where the next career point may go.
struct openCareers {
    std::map<int, int> tLevels;              // what he has, what led to it, and at level 0 what he may begin
    int nLast = nFirstJob;
    int nFinished = 0;                       // lines
};

// A line goes on behind its last career. Beside a finished one he may begin another, at any fork that he has passed.
openCareers getOpenCareers(const itemData& careers, const std::vector<jobEntry>& tJobs);
